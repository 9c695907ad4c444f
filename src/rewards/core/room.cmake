game_module(LINKS economy/visuals engine/canvas ui/toolkit/languages)
