game_module(LINKS boot/di foundation/console foundation/events foundation/flows)
