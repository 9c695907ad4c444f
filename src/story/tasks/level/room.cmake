game_module(LINKS boot/configuration boot/di economy/items economy/visuals engine/node foundation/flows level/flow
                  level/next level/session liveops/events liveops/placements persistence/store story/episodes/model
                  story/tasks/flow story/tasks/model
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
