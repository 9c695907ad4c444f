game_module(LINKS boot/constants boot/di engine/files engine/host foundation/console foundation/events
                  foundation/fibers)
