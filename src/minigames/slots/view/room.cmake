game_module(LINKS boot/di boot/lifecycle economy/items engine/canvas engine/motion minigames/frame minigames/slots
                  rewards/core ui/views/stack
            TESTS ui/views/canvas)
