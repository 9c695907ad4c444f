game_module(LINKS boot/di foundation/console economy/items)
