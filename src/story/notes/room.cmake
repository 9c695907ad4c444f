game_module(LINKS boot/configuration boot/di economy/visuals engine/assets engine/canvas engine/draw engine/node foundation/console
                  foundation/events foundation/fibers foundation/records foundation/text liveops/placements
                  persistence/settings rewards/core story/episodes/model story/rendering/textures story/tasks/model
                  ui/languages ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
