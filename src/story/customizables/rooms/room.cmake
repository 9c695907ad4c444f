game_module(LINKS boot/di boot/lifecycle engine/draw engine/models engine/node foundation/events foundation/fibers
                  foundation/log foundation/records foundation/text story/customizables story/customizables/fabrics
                  story/customization/core story/props story/rendering story/rendering/textures
            TESTS persistence/settings persistence/store ui/views/animations)
