game_module(LINKS analytics/events boot/configuration boot/di foundation/fibers foundation/records persistence/device
                  persistence/store)
