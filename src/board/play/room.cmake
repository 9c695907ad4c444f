game_module(LINKS board/game boot/di engine/files foundation/console TESTS board/view)
