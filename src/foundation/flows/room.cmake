game_module(LINKS foundation/console foundation/events foundation/records TESTS foundation/random)
