game_module(LINKS boot/configuration boot/di boot/lifecycle engine/assets engine/canvas engine/motion engine/physics engine/solids
                  foundation/console foundation/flows minigames/frame rewards/core
                  story/tasks/flow
                  ui/languages ui/views/stack
                  ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
