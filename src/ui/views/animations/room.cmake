game_module(LINKS boot/di engine/canvas engine/motion ui/views/effects)
