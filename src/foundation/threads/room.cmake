game_module(LIBRARIES Threads::Threads)
