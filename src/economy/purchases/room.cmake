game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle boot/restart economy/store engine/canvas
                  foundation/fibers persistence/settings persistence/store ui/languages ui/views/stack)
