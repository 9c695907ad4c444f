game_module(LINKS boot/di economy/items foundation/console foundation/log foundation/text persistence/settings
                  story/devtools story/episodes/model story/repairs story/tasks/level story/tasks/model
            TESTS story/devtools story/episodes/model)
