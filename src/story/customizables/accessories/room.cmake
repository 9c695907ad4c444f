game_module(LINKS boot/di boot/lifecycle economy/grants engine/node foundation/console foundation/fibers
                  foundation/records foundation/text story/characters/loading story/characters/model
                  story/customizables story/customizables/people story/customization/core story/customization/items
                  story/episodes story/episodes/model
            TESTS cloud/assets cloud/content engine/assets persistence/settings persistence/store story/cutscenes)
