game_module(LINKS boot/di boot/lifecycle engine/canvas engine/draw engine/motion engine/sound foundation/console
                  foundation/files minigames/frame minigames/frame/view minigames/tilematch ui/languages ui/sounds
            TESTS engine/files story/media)
