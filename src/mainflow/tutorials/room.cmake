game_module(LINKS boot/di economy/items engine/canvas engine/host foundation/console mainflow ui/views/stack
                  ui/views/tutorials
            TESTS economy/items rewards/core ui/views/animations ui/views/canvas ui/views/widgets)
