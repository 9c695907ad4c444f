game_module(LINKS analytics/events boot/di boot/lifecycle cloud/sync engine/canvas foundation/fibers foundation/random
                  persistence/device persistence/settings persistence/store ui/toolkit/languages ui/views/stack)
