game_module(LINKS boot/di boot/lifecycle diagnostics/tier engine/canvas engine/draw engine/node foundation/console
                  foundation/fibers foundation/log foundation/text persistence/settings story/cameras
                  story/cameras/moves story/characters/actions story/characters/animation story/characters/light
                  story/characters/loading story/characters/model story/customizables/accessories
                  story/customization/core story/customization/scenes story/cutscenes story/locations story/stage
                  story/transitions story/widgets)
