game_module(LINKS foundation/fibers foundation/files foundation/log foundation/threads foundation/time PACKAGES libcurl TESTS service/web)
