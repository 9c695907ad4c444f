game_module(LINKS boot/configuration boot/di economy/grants economy/visuals foundation/console foundation/random
                  foundation/records foundation/text rewards/core story/customizables/accessories
                  story/customizables/fabrics story/customizables/people story/customization/items
                  story/rendering/textures ui/languages)
