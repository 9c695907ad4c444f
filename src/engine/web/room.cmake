game_module(LINKS foundation/threads foundation/time PACKAGES libcurl TESTS service/web)
