game_module(LINKS boot/di boot/lifecycle engine/canvas engine/node foundation/events foundation/records
                  story/customization/core story/rendering/textures)
