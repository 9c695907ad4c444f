game_module(LINKS boot/di boot/lifecycle engine/assets engine/canvas engine/draw engine/motion engine/node
                  foundation/events foundation/fibers foundation/random foundation/records foundation/time
                  foundation/values story/actions story/cameras story/characters/loading story/characters/model
                  story/customizables story/customization/core story/episodes/model story/locations story/media
                  story/props ui/views/stack
            TESTS story/cutscenes)
