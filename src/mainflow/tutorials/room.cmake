game_module(LINKS boot/di economy/items engine/canvas engine/host foundation/console mainflow ui/views/stack
                  ui/views/tutorials)
