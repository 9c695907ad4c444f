game_module(LINKS boot/di engine/assets engine/models engine/motion engine/node foundation/events foundation/fibers
                  foundation/records foundation/text foundation/time foundation/values story/cameras story/customizables/rooms story/customization/choosing
                  story/customization/core story/locations story/props story/rendering/textures story/reveals
            TESTS story/cutscenes)
