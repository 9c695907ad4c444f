game_module(LINKS foundation/console foundation/events TESTS foundation/random)
