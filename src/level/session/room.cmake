game_module(LINKS boot/di engine/node foundation/fibers foundation/flows foundation/random foundation/time
                  ui/views/stack)
