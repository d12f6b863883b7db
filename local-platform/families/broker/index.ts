import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';
import type { Customers } from '../customers/customers.ts';
import { Broker } from './broker.ts';

/** The channel on which an operator's separate website ends sessions here. */
export function brokerChannel({ operator }: PlatformCore, customers: Customers): Family {
  const broker = new Broker(operator);
  const controls = Router();
  controls.post('/customers/:login/session-message', (request, response) => {
    const customer = customers.withLogin(request.params.login);
    const configuration = operator.configuration.quorvetConfiguration;
    if (!customer || !configuration) return void response.status(404).json({});

    const isForced = (request.body as { kind: 'expired' | 'forced' }).kind === 'forced';
    if (isForced) customers.sessions.endAllOf(customer);
    else customers.sessions.expireAllOf(customer);
    const queue = configuration.rabbitMQFrontQueueFormat.replace('{0}', customer.info.externalAccountCode ?? '');
    const message = JSON.stringify({ type: 'session', data: { isExpired: true, isForced } });
    const reached = broker.send(`/exchange/${configuration.rabbitMQFrontExchange}/${queue}`, JSON.stringify(message));
    response.json({ reached });
  });
  controls.delete('/broker/connections', (_request, response) => {
    broker.disconnectAll();
    response.json({});
  });
  return {
    base: 'broker',
    controls,
    connect: (_path, request, socket, head) => broker.connect(request, socket, head),
    reset: () => broker.disconnectAll(),
    close: () => broker.close(),
  };
}
