game_module(LINKS boot/di foundation/events foundation/fibers foundation/flows story/episodes/model story/tasks/model
            TESTS story/episodes/model)
