game_module(LINKS boot/di economy/lives/view engine/canvas engine/host foundation/console foundation/flows
                  foundation/random level/end level/flow level/session level/start level/view level/widgets
                  liveops/offers/view mainflow rewards/core story/tasks/view ui/views/stack ui/views/tutorials
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
