game_module(LINKS foundation/fibers foundation/files foundation/threads foundation/time PACKAGES libcurl TESTS service/web)
