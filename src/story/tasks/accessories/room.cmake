game_module(LINKS boot/di engine/assets engine/canvas engine/node foundation/events foundation/fibers foundation/flows
                  persistence/settings story/customizables/accessories story/customization/core story/customization/items
                  story/customization/room story/episodes/model story/locations story/rendering/textures
                  story/tasks/view ui/languages
            TESTS story/episodes/model story/tasks/flow ui/views/animations ui/views/canvas ui/views/widgets)
