game_module(LINKS boot/di boot/lifecycle engine/canvas ui/views/stack)
