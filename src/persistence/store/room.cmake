game_module(LINKS boot/constants boot/di engine/files foundation/console foundation/time)
