game_module(LINKS boot/di boot/lifecycle engine/canvas engine/node foundation/events foundation/fibers foundation/flows
                  foundation/text liveops/placements rewards/core story/episodes story/episodes/model story/tasks/flow
                  story/tasks/model ui/languages ui/views/stack ui/views/widgets
            TESTS story/episodes/model ui/views/animations ui/views/canvas ui/views/widgets)
