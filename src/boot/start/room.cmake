game_module(TESTS tools/service)
