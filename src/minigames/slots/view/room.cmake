game_module(LINKS boot/di boot/lifecycle engine/canvas engine/motion minigames/frame minigames/slots ui/views/stack
            TESTS ui/views/canvas)
