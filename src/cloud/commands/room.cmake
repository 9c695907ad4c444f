game_module(LINKS boot/di boot/lifecycle cloud/assets cloud/content diagnostics/tier engine/canvas engine/node foundation/console
                  foundation/fibers ui/languages ui/views/canvas ui/views/stack ui/views/widgets)
