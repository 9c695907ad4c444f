game_module(LINKS foundation/files PACKAGES libcurl TESTS tools/service)
