game_module(LINKS cloud/sync engine/node foundation/events persistence/device persistence/store)
