game_module(LINKS boot/di economy/grants foundation/console foundation/events foundation/records foundation/text
                  persistence/settings persistence/store story/episodes/model story/locations
            TESTS story/tasks/view)
