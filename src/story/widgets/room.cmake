game_module(LINKS boot/lifecycle engine/canvas engine/node foundation/events foundation/records)
