game_module(LINKS economy/grants engine/canvas engine/node foundation/events foundation/fibers foundation/records
                  story/customization/core story/rendering/textures ui/views/stack ui/views/widgets/layout)
