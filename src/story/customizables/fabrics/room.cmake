game_module(LINKS boot/di boot/lifecycle economy/grants engine/draw engine/node foundation/console foundation/events
                  foundation/fibers foundation/records foundation/text story/characters/model story/customizables
                  story/customizables/people story/customization/core story/customization/items
                  story/customization/view story/rendering/textures
            TESTS cloud/assets cloud/content persistence/settings persistence/store story/characters/loading
                  story/episodes/model ui/views/animations ui/views/canvas)
