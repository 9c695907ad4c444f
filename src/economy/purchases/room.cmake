game_module(LINKS analytics/events boot/di boot/lifecycle cloud/sync economy/store engine/canvas foundation/fibers
                  persistence/settings persistence/store ui/toolkit/languages ui/views/stack)
