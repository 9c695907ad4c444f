game_module(LINKS analytics/events boot/configuration boot/constants boot/di boot/lifecycle diagnostics/log
                  diagnostics/profiling engine/files engine/host engine/web foundation/console foundation/fibers
                  foundation/random foundation/time persistence/device persistence/store)
