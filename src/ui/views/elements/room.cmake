game_module(LINKS engine/canvas engine/motion engine/node foundation/fibers foundation/time ui/flights ui/toolkit
                  ui/views/effects ui/views/stack)
