game_module(LINKS board/seekers board/game boot/di engine/files foundation/console TESTS board/view)
