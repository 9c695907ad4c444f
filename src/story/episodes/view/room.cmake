game_module(LINKS boot/di boot/lifecycle cloud/content engine/assets engine/canvas engine/draw engine/node foundation/events
                  foundation/fibers foundation/flows foundation/text story/episodes story/episodes/completion story/episodes/model
                  story/rendering/textures story/tasks/flow story/tasks/model ui/languages ui/views/canvas ui/views/stack
                  ui/views/widgets ui/views/widgets/layout
            TESTS story/episodes/model ui/views/animations ui/views/canvas ui/views/widgets)
