game_module(LINKS boot/di boot/lifecycle engine/canvas engine/motion foundation/console foundation/flows
                  liveops/entrypoints liveops/features liveops/placements persistence/device story/cameras story/cutscenes
                  story/episodes story/tasks ui/views/stack ui/views/tutorials
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
