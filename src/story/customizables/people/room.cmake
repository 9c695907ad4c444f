game_module(LINKS boot/di boot/lifecycle economy/grants engine/draw engine/models engine/node foundation/console
                  foundation/events foundation/fibers foundation/records foundation/text story/characters/model
                  story/customizables story/customization/core story/customization/items
            TESTS cloud/assets cloud/content engine/assets engine/images persistence/settings persistence/store
                  story/characters/loading)
