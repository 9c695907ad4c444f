game_module(LINKS analytics/events boot/constants boot/di boot/lifecycle diagnostics/log engine/files
                  engine/host engine/web foundation/console foundation/fibers foundation/random
                  persistence/device persistence/store)
