game_module(LINKS boot/di cloud/content foundation/events foundation/fibers foundation/log foundation/records mainflow
                  persistence/settings persistence/store story/actions story/customization/choosing
                  story/customization/core story/customization/scenes story/cutscenes story/episodes
                  story/episodes/model story/tasks/model story/transitions ui/views/stack
            TESTS story/devtools)
