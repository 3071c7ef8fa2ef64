import { Mesh, MeshBasicMaterial, PlaneGeometry, type Object3D } from 'three';
import { pointOf } from '../../../model/spacial';
import { defineLasting, type Make } from '../lasting';
import { talkApart } from '../near-talk';

/** A model is walked on as it is, with its steps and slopes; anything else is as flat as it is wide and deep. */
const layFloor: Make<'walkArea'> = (_param, client, target, shape) => {
  const { ground } = client;
  const { model, fbx, dimension } = target.dbObject ?? {};
  if (!ground.addFloor) return undefined;
  const space = target.space === '' ? undefined : target.space;
  if (model || fbx) return ground.addFloor(meshesOf(shape), space);
  const { x, y } = pointOf(dimension);
  const plane = new Mesh(new PlaneGeometry(x || 1, y || 1), new MeshBasicMaterial({ visible: false }));
  shape.add(plane);
  const end = ground.addFloor([plane], space);
  return () => {
    end();
    plane.removeFromParent();
    plane.geometry.dispose();
  };
};

defineLasting('walkArea', layFloor, ({ muted }, client, { objectId = '' }) =>
  muted ? talkApart(client, objectId, true) : undefined,
);

function meshesOf(shape: Object3D): Mesh[] {
  const meshes: Mesh[] = [];
  shape.traverse((node) => {
    if ((node as Mesh).isMesh) meshes.push(node as Mesh);
  });
  return meshes;
}
