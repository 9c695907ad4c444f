game_module(LINKS boot/configuration boot/di economy/items engine/canvas engine/node foundation/fibers foundation/records
                  foundation/text foundation/time persistence/settings story/customization story/rendering/textures
                  ui/languages ui/views/stack
            TESTS economy/visuals ui/views/animations ui/views/canvas ui/views/widgets)
