game_module(LINKS boot/di economy/purchases economy/shop engine/canvas engine/files foundation/console
                  foundation/fibers foundation/flows ui/languages ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
