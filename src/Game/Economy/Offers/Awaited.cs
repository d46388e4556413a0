// What offers ask of their windows, until these land themselves. Delete their lines then.
namespace Hexbanner;

// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its line here.
public partial class CreatureOfferPopup : Popup { public void Configure(CreatureOffer offer) { } }
