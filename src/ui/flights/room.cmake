game_module(LINKS engine/canvas engine/node foundation/fibers foundation/time foundation/values ui/toolkit/elements)
