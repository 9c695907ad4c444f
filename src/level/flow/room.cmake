game_module(LINKS boot/di foundation/fibers foundation/flows level/session story/actions TESTS story/cutscenes)
