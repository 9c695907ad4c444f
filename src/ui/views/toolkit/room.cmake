game_module(LINKS boot/di engine/canvas engine/node foundation/fibers foundation/log foundation/time ui/views/stack
                  ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
