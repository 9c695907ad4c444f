game_module(LINKS board/game boot/di engine/files engine/host foundation/console TESTS board/view)
