game_module(LINKS analytics/events boot/di boot/lifecycle engine/web foundation/console foundation/fibers foundation/log persistence/device
                  persistence/store
            TESTS cloud/client)
