game_module(LINKS board/play boot/lifecycle engine/draw engine/input engine/motion engine/node story/media
            TESTS board/game)
