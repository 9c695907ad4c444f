game_module(LINKS boot/lifecycle engine/canvas engine/host engine/node foundation/events foundation/records)
