game_module(LINKS boot/configuration boot/lifecycle economy/lives engine/host engine/node foundation/events
                  foundation/fibers liveops/placements persistence/store ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
