game_module(LINKS boot/lifecycle economy/items engine/node ui/views/stack)
