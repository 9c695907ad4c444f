game_module(LINKS economy/visuals engine/canvas)
