game_module(LINKS boot/di boot/lifecycle engine/draw engine/models engine/node foundation/console foundation/events foundation/fibers
                  foundation/records foundation/text story/customizables story/customization/core
            TESTS story/characters/loading story/locations/core story/characters/animation)
