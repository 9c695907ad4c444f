game_module(LINKS foundation/files foundation/threads foundation/time PACKAGES libcurl TESTS service/web)
