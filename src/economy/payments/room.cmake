game_module(LINKS boot/di economy/shop economy/purchases engine/canvas engine/files foundation/console foundation/fibers foundation/flows
                  ui/toolkit/languages ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
