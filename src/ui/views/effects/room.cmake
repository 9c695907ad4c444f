game_module(LINKS ui/views/widgets engine/canvas engine/files engine/motion foundation/events foundation/fibers foundation/files
                  ui/toolkit/languages)
