game_module(LINKS boot/di foundation/console ui/views/stack)
