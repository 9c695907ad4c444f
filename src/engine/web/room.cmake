game_module(PACKAGES libcurl TESTS tools/service)
