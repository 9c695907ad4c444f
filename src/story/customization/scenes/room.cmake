game_module(LINKS boot/di engine/canvas engine/node foundation/events foundation/fibers foundation/flows
                  foundation/records foundation/time foundation/values story/actions story/customization/choosing
                  story/customization/core story/customization/view story/cutscenes story/episodes/model story/props
                  story/rendering/textures ui/languages
            TESTS persistence/settings story/customization/outfits ui/views/animations ui/views/canvas ui/views/widgets)
