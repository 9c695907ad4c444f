game_module(LINKS boot/configuration engine/node foundation/events persistence/device persistence/store)
