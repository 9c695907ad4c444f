game_module(LINKS board/play boot/lifecycle engine/draw engine/input engine/motion engine/node story/media ui/sounds
            TESTS board/game)
