game_module(LINKS boot/di boot/lifecycle engine/canvas engine/host engine/web foundation/console foundation/fibers foundation/log
                  persistence/store ui/languages ui/views/stack)
