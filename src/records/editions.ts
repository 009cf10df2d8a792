export type Edition = 'belmar' | 'R37' | 'morvek' | 'falden' | 'ostrel' | 'pelvar' | 'dunmar'
