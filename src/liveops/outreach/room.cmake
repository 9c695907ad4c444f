game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle economy/lives engine/host engine/node
                  foundation/console foundation/events foundation/fibers liveops/placements persistence/device
                  persistence/store ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
